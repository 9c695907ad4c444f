// A row or column of icons that stays centred while icons are added and removed, such as rewards,
// goals, or what the player loses with a level.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

NAMED_ENUM(AddToLayoutGridDirection, Center, Start, End)

struct LayoutGridCell {
    Ref<Node> element;
    // Where the element belongs in the grid. Changes when others are added or removed.
    Vector3 position;
    std::string elementId;
};

// Moves an element into its cell, or out of it.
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
    // Elements that are still moving jump to their places first.
    virtual void AddAndStartAnimate(std::vector<ElementWithAnimation> elements,
                                    AddToLayoutGridDirection to) = 0;
    virtual Routine AddAndWaitForAnimate(std::vector<ElementWithAnimation> elements,
                                         AddToLayoutGridDirection to) = 0;

    // These return the removed element, or null if it isn't in the grid. The element stays where it
    // is and belongs to the caller. If several elements have the id, the first one is removed.
    virtual Node* RemoveInstantly(std::string_view id, bool reposition) = 0;
    virtual Node* RemoveInstantly(Node& element, bool reposition) = 0;
    // These remove the element immediately, and close the gap after the animation's delay. The
    // caller must play the animation.
    virtual Node* RemoveAndStartAnimate(std::string_view id,
                                        const ILayoutGridCellAnimation& customAnimation) = 0;
    virtual Node* RemoveAndStartAnimate(Node& element,
                                        const ILayoutGridCellAnimation& customAnimation) = 0;
    // These play the animations of the removed element, and close the gap.
    virtual Routine RemoveAndWaitForAnimations(
        std::string id, std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) = 0;
    virtual Routine RemoveAndWaitForAnimations(
        Ref<Node> element, std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) = 0;

    virtual const LayoutGridCell* FindCellInfoFromId(std::string_view id) const = 0;  // or null
    // Call this when the grid's size has changed. It multiplies the current scale of the elements.
    virtual void UpdateLayout() = 0;
};
