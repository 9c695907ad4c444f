// A row or a column of icons that stays centred while some come and others go. Elements stand in
// it before they are added: rewards, goals, what a lost level costs.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

NAMED_ENUM(AddToLayoutGridDirection, Center, Start, End)

struct LayoutGridCell {
    Ref<Node> element;
    Vector3 position;  // in the grid, where the element belongs; it changes with its neighbours
    std::string elementId;
};

// How an element gets into its cell, or leaves it.
struct ILayoutGridCellAnimation {
    virtual ~ILayoutGridCellAnimation() = default;
    virtual float DelayOtherCellAnimations() const { return 0; }  // seconds
    virtual Routine Animate(std::shared_ptr<const LayoutGridCell> cell) = 0;
};

struct ElementWithAnimation {
    Ref<Node> element;
    std::string elementId;
    std::shared_ptr<ILayoutGridCellAnimation> animation;
};

struct ILayoutGrid {
    virtual ~ILayoutGrid() = default;
    virtual void AddInstantly(Node& element, std::string id, AddToLayoutGridDirection to) = 0;
    // What still moves is put into its place first.
    virtual void AddAndStartAnimate(std::vector<ElementWithAnimation> elements,
                                    AddToLayoutGridDirection to) = 0;
    virtual Routine AddAndWaitForAnimate(std::vector<ElementWithAnimation> elements,
                                         AddToLayoutGridDirection to) = 0;

    // What is removed stays where it is, and belongs to the caller. Null if it isn't there; the
    // first one of an id is taken.
    virtual Node* RemoveInstantly(std::string_view id, bool reposition) = 0;
    virtual Node* RemoveInstantly(Node& element, bool reposition) = 0;
    // Only closes the gap, after the animation's delay: the caller plays that.
    virtual Node* RemoveAndStartAnimate(std::string_view id,
                                        const ILayoutGridCellAnimation& customAnimation) = 0;
    virtual Node* RemoveAndStartAnimate(Node& element,
                                        const ILayoutGridCellAnimation& customAnimation) = 0;
    // Runs the animations of the one that goes, and closes the gap.
    virtual Routine RemoveAndWaitForAnimations(
        std::string id, std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) = 0;
    virtual Routine RemoveAndWaitForAnimations(
        Ref<Node> element, std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) = 0;

    virtual const LayoutGridCell* FindCellInfoFromId(std::string_view id) const = 0;  // or null
    virtual void UpdateLayout() = 0;  // after the grid's size has changed; scales once more
};
