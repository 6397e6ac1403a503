namespace Drelan.Engine;

// A component that implements one of these interfaces is told of pointers on its element, and on children that don't handle them
// themselves. After a press, the pressed element gets all further events, wherever the pointer moves. The order at a release is: up, click
// (if nothing was dragged and the pointer is still on the element), end of drag.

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

/// <summary>Called when an element that can be dragged is pressed. Can change <see cref="Pointer.DragThreshold"/>.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(Pointer pointer);
}

/// <summary>
/// Called when a drag begins. The pointer's position is still the one of the press, however far the pointer has moved since, so that what
/// is dragged can stay under it.
/// </summary>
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

/// <summary>Called when another element is dragged here and released, before the end of its drag.</summary>
public interface IDrop
{
    void OnDrop(Pointer pointer);
}

/// <summary>Called when a pointer enters or leaves the element, including everything below it.</summary>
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
