/*
 * Turns a path string into a shape in one pass from left to right. Read picks the command, Carry
 * runs it, and Point, Number and Flag consume its arguments. They all advance the same index, so
 * the order of calls must match the order of the text. As that index is not reset, an instance
 * reads its path only once.
 */
using System.Globalization;
using System.Numerics;

namespace Drelan.Engine;

/// <summary>Reads the path language of SVG files into a shape.</summary>
internal sealed class PathReader(string path)
{
    private readonly Shape shape = new();
    private int at;
    private Vector2 pen;
    /// <summary>
    /// The last control point of a curve, which S and T mirror at the pen.
    /// </summary>
    private Vector2 control;

    public Shape Read()
    {
        var (command, previous) = ('M', ' ');
        while (SkipSpace())
        {
            if (char.IsLetter(path[at]))
                command = path[at++];
            else if (command is 'M' or 'm')
                command = command == 'M' ? 'L' : 'l';
            Carry(char.ToUpperInvariant(command), char.IsLower(command) ? pen : default, previous);
            previous = char.ToUpperInvariant(command);
        }
        return shape;
    }

    private void Carry(char command, Vector2 origin, char previous)
    {
        switch (command)
        {
            case 'M':
                shape.Move(pen = Point(origin));
                break;
            case 'L':
                shape.Line(pen = Point(origin));
                break;
            case 'H':
                shape.Line(pen = pen with { X = origin.X + Number() });
                break;
            case 'V':
                shape.Line(pen = pen with { Y = origin.Y + Number() });
                break;
            case 'C':
                Cubic(Point(origin), origin);
                break;
            case 'S':
                // With the pen at (10, 0) and the control point at (8, 3), the mirrored one is
                // (12, -3). After a command of another kind, the pen itself serves.
                Cubic(previous is 'C' or 'S' ? 2 * pen - control : pen, origin);
                break;
            case 'Q':
                Quadratic(Point(origin), origin);
                break;
            case 'T':
                Quadratic(previous is 'Q' or 'T' ? 2 * pen - control : pen, origin);
                break;
            case 'A':
                // Arguments are evaluated from left to right, as the text has them. The arc still
                // starts at the old point, which the shape keeps in its own pen.
                shape.Arc(new(Number(), Number()), Number(), Flag(), Flag(), pen = Point(origin));
                break;
            case 'Z':
                shape.Close();
                // Closing returns to the start of the contour, from which relative commands then
                // go on.
                pen = shape.Pen;
                break;
            default:
                throw new FormatException($"'{command}' is not a path command.");
        }
    }

    private void Cubic(Vector2 first, Vector2 origin)
    {
        // Both points are relative to the origin from before the curve, so moving the pen doesn't
        // shift them.
        control = Point(origin);
        shape.Cubic(first, control, pen = Point(origin));
    }

    private void Quadratic(Vector2 first, Vector2 origin)
    {
        control = first;
        shape.Quadratic(first, pen = Point(origin));
    }

    private Vector2 Point(Vector2 origin) => origin + new Vector2(Number(), Number());

    private bool Flag()
    {
        // Takes a single character, since flags may stand without a gap: "0110" is 0, 1 and then
        // the number 10.
        SkipSpace();
        return path[at++] == '1';
    }

    private float Number()
    {
        SkipSpace();
        var begin = at;
        if (path[at] is '-' or '+')
            at++;
        // A second dot or a sign ends the number, so "1.5.5" gives 1.5 and 0.5, and "10-5" gives
        // 10 and -5. Only a sign right after the exponent letter belongs to it.
        for (var dot = false; at < path.Length; at++)
        {
            if (path[at] is 'e' or 'E')
                at += path[at + 1] is '-' or '+' ? 1 : 0;
            else if (path[at] == '.' && !dot)
                dot = true;
            else if (!char.IsAsciiDigit(path[at]))
                break;
        }
        return float.Parse(path.AsSpan(begin, at - begin), NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    private bool SkipSpace()
    {
        while (at < path.Length && path[at] is ' ' or ',' or '\n' or '\r' or '\t')
            at++;
        return at < path.Length;
    }
}
