namespace Drelan.Kesh.Tests.Engine;

public sealed class TypingQueueTests
{
    /// <summary>Capital letters are keys that type, and '&lt;' erases a letter.</summary>
    [Theory]
    [InlineData("A<XY", "axy", "xy")]
    [InlineData("<<OTTO", "otto", "otto")]
    [InlineData("AB<C", "abc", "ac")]
    [InlineData("", "漢字", "漢字")]
    [InlineData("^E<", "é", "")]
    public void Letters_and_keys_of_one_slow_frame_are_applied_in_their_order(string keys, string letters, string written)
    {
        var typingQueue = new TypingQueue<char>(key => key == '<');
        foreach (var key in keys)
            typingQueue.Press(key);
        foreach (var letter in letters)
            typingQueue.Type(letter.ToString());
        var text = "";
        for (var frame = 0; frame < 10; frame++)
        {
            var (key, typed) = typingQueue.Next();
            text += typed;
            if (key == '<' && text.Length > 0)
                text = text[..^1];
        }
        Assert.Equal(written, text);
    }
}
