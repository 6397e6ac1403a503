namespace Drelan.Engine;

// A component that implements one of these is told of pointers on its element, and on elements below it that don't care
// themselves. What follows a press goes to the element that was pressed, wherever the pointer is by then. On release: up,
// then click (if nothing was dragged), then end of drag.

public interface IPointerDown
{
    void OnPointerDown(Pointer pointer);
}

public interface IPointerUp
{
    void OnPointerUp(Pointer pointer);
}

public interface IPointerClick
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>Told at the press: the moment to switch off <see cref="Pointer.UseDragThreshold"/>.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(Pointer pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(Pointer pointer);
}

public interface IDrag
{
    void OnDrag(Pointer pointer);
}

public interface IEndDrag
{
    void OnEndDrag(Pointer pointer);
}

/// <summary>Told when something dragged is let go over it, before the dragged element hears the end of its drag.</summary>
public interface IDrop
{
    void OnDrop(Pointer pointer);
}

/// <summary>Told while a pointer is over the element or anything below it.</summary>
public interface IPointerOver
{
    void OnPointerEnter(Pointer pointer);

    void OnPointerExit(Pointer pointer);
}

public interface IWheel
{
    /// <param name="notches">Positive away from the player.</param>
    void OnWheel(Pointer pointer, float notches);
}
