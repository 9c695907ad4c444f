// Interfaces for components that cameras see. Cameras look for IVisible and IDrawScope on active
// nodes, in the order of the tree.
#pragma once
#include "engine/draw/draw_list.h"

class VisibleList;

// Decides what is in front: first by layer, then by order, then by the SortBy of the group.
struct Sorting {
    int layer = 0;  // number of a sorting layer
    int order = 0;  // higher ones are in front
    auto operator<=>(const Sorting&) const = default;
};

enum class SortBy { Tree, Distance };  // Tree: later nodes are in front; Distance: nearer ones

// Draws itself, in the coordinates of its node. Every camera that sees the node calls Draw for each
// frame that it draws.
struct IVisible {
    virtual ~IVisible() = default;
    virtual void Draw(DrawList& list) = 0;
    virtual Sorting GetSorting() const { return {}; }
};

// What a node passes on to everything below it while a camera collects what it sees.
class DrawScope {
public:
    float alpha = 1;          // of the node and all below it
    bool isOrnament = false;  // only decoration, see Ornament

    // Sorts the node and everything below it among themselves. To all others, they are a single
    // element.
    void StartGroup(Sorting place, SortBy by);
    // Like StartGroup, but next to the surrounding group instead of inside it, so that they can be
    // in front of things that cover that group.
    void StartGroupOutside(Sorting place, SortBy by);
    // Fades the node and everything below it as a whole, so that overlapping parts don't show
    // through.
    void FadeAsOnePicture(float wholeAlpha) { wholeAlpha_ *= wholeAlpha; }
    // Cameras then use this layer for the node and everything below it that has a Rectangle,
    // instead of each node's own. The outermost call wins.
    void ShareLayer(int layer) {
        if (layer_ < 0) layer_ = layer;
    }
    void UseOwnLayer(int layer) { layer_ = layer; }  // even if a node above shares its layer

    // These affect what is below the node, not the node itself. Areas are in its coordinates.
    void ClipBelow(const Rect& area);
    void MaskBelow(const Rect& area, IVisible& shape);  // by the opaque pixels of the shape

private:
    friend class VisibleList;
    explicit DrawScope(VisibleList& list) : list_(list) {}

    VisibleList& list_;
    Matrix transform_;
    float wholeAlpha_ = 1;
    int layer_ = -1;  // -1: each element has its own
    int clip_ = 0, mask_ = 0, group_ = 0;
    int clipBelow_ = 0, maskBelow_ = 0;
};

// Changes how its node and everything below it are drawn: alpha, order, clips, masks.
struct IDrawScope {
    virtual ~IDrawScope() = default;
    virtual void ApplyTo(DrawScope& scope) = 0;
};
