// A view whose parts come and go by their ids. Ids that it doesn't have are ignored.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class Node;

// A request for a part that is moving is dropped, and so is one for where it already is.
struct IViewElementsAnimator {
    virtual ~IViewElementsAnimator() = default;
    virtual void AnimateAllElementsIn() = 0;
    virtual void AnimateAllElementsOut() = 0;
    virtual void AnimateElementIn(std::string_view elementId) = 0;
    virtual void AnimateElementOut(std::string_view elementId) = 0;
    virtual void AnimateElementsIn(const std::vector<std::string_view>& elementIds) = 0;
    virtual void AnimateElementsOut(const std::vector<std::string_view>& elementIds) = 0;
    virtual void InstantIn(std::string_view elementId) = 0;
    virtual void InstantOut(std::string_view elementId) = 0;

    // These end with the movement, and begin it whatever the part is doing.
    virtual Routine RunAnimateElementIn(std::string elementId) = 0;
    virtual Routine RunAnimateElementOut(std::string elementId) = 0;
};

// Some ids are places in the view for something that comes from outside.
struct IViewElementsAttacher {
    virtual ~IViewElementsAttacher() = default;
    virtual Node* FindPivot(std::string_view elementId) = 0;  // or null
    virtual void AttachToElement(std::string_view elementId, Node& objectToAttach) = 0;
    virtual void DestroyChildrenAt(std::string_view elementId) = 0;  // the first one
    // Also the first one, which then stands at the top of the tree. Null if there was none.
    virtual Node* DeattachAllFromElement(std::string_view elementId) = 0;
};

template <class View> struct IViewElementsController : IViewElementsAnimator,
                                                       IViewElementsAttacher {
    virtual View& GetView() = 0;
};
