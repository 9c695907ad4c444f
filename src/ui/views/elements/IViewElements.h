// A view whose parts can be shown and hidden by their ids. Requests for unknown ids and inactive
// parts are ignored.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class Node;

// A request to animate a part is ignored if the part is moving, or already where it should be.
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

    // These last as long as the animation, and start it whatever the part is doing.
    virtual Routine RunAnimateElementIn(std::string elementId) = 0;
    virtual Routine RunAnimateElementOut(std::string elementId) = 0;
};

// Some ids stand for places in the view where other code can attach nodes.
struct IViewElementsAttacher {
    virtual ~IViewElementsAttacher() = default;
    virtual Node* FindPivot(std::string_view elementId) = 0;  // or null
    virtual void AttachToElement(std::string_view elementId, Node& objectToAttach) = 0;
    // Despite its name, this only destroys the first child.
    virtual void DestroyChildrenAt(std::string_view elementId) = 0;
    // Despite its name, this only takes out the first child. Moves it to the top of its scene and
    // returns it, or null if there is none.
    virtual Node* DeattachAllFromElement(std::string_view elementId) = 0;
};

template <class View> struct IViewElementsController : IViewElementsAnimator,
                                                       IViewElementsAttacher {
    virtual View& GetView() = 0;
};
