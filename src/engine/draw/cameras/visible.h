// What components implement to be seen by cameras. Both are found by their interface on active
// nodes, in the order of the tree.
#pragma once
#include "engine/draw/draw_list.h"

class VisibleList;

// Who lies over whom: by layer, then by order, then by what the group says.
struct Sorting {
    int layer = 0;  // number of a sorting layer
    int order = 0;  // higher ones lie in front
    auto operator<=>(const Sorting&) const = default;
};

enum class SortBy { Tree, Distance };  // what comes later, or what is nearer, lies in front

// Draws itself, in the coordinates of its node. It is asked anew for each camera and each frame,
// and only where that camera sees its layer.
struct IVisible {
    virtual ~IVisible() = default;
    virtual void Draw(DrawList& list) = 0;
    virtual Sorting SortingPlace() const { return {}; }
};

// What a node hands down while a camera collects.
class DrawScope {
public:
    float alpha = 1;        // of the node and all below it
    bool ornament = false;  // moves for the eye only

    // The node and all below it sort among themselves and lie in one place between the others.
    void StartGroup(Sorting place, SortBy by);
    // … or beside the group around them: so they can lie in front of what covers that group.
    void StartGroupOutside(Sorting place, SortBy by);
    // They are drawn aside and fade as a whole: nothing shines through what covers it.
    void FadeAsOnePicture(float wholeAlpha) { wholeAlpha_ *= wholeAlpha; }
    // Cameras see its elements by this layer, whatever their own is. The outermost one counts.
    void ShareLayer(int layer) {
        if (layer_ < 0) layer_ = layer;
    }
    void UseOwnLayer(int layer) { layer_ = layer; }  // whatever is shared around it

    // For what lies below the node, not for itself. Areas are in its coordinates.
    void ClipBelow(const Rect& area);
    void MaskBelow(const Rect& area, IVisible& shape);  // by the opaque pixels of the shape

private:
    friend class VisibleList;
    explicit DrawScope(VisibleList& list) : list_(list) {}

    VisibleList& list_;
    Matrix place_;
    float wholeAlpha_ = 1;
    int layer_ = -1;  // none: each element has its own
    int clip_ = 0, mask_ = 0, group_ = 0;
    int clipBelow_ = 0, maskBelow_ = 0;
};

// Changes how its node and all below are drawn: alpha, order, clips, masks.
struct IDrawScope {
    virtual ~IDrawScope() = default;
    virtual void Hand(DrawScope& scope) = 0;
};
