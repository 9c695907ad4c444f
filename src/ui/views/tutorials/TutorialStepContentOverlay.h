// The veil over a step's view, with holes for what the step speaks of.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"
#include "ui/views/masks/MaskOverlay.h"

#include <map>

class TutorialOverlayView;
struct IView;
struct IViewLayer;
struct IViewPresentation;
struct IViewStack;

NAMED_ENUM(HighlightShape, Square, Oval)

struct ITutorialStepContentOverlay {
    virtual ~ITutorialStepContentOverlay() = default;
    // As large as the element's scale in the world.
    virtual void AddHighlight(const Node& element, HighlightShape shape) = 0;
    virtual void UpdateHighlight(const Node& element) = 0;
};

class TutorialStepContentOverlay : public ITutorialStepContentOverlay {
public:
    TutorialStepContentOverlay(IViewPresentation& viewPresentation, const IViewStack& viewStack)
        : viewPresentation_(viewPresentation), viewStack_(viewStack) {}

    // The content is added before the overlay is shown. The view is on the stack.
    TutorialOverlayView& CreateOverlay(const IView& stepView,
                                       const std::function<void(Node&)>& addContent);
    Routine DestroyOverlay();  // ends when nobody sees it any more

    void AddHighlight(const Node& element, HighlightShape shape) override;
    void UpdateHighlight(const Node& element) override;

private:
    IViewPresentation& viewPresentation_;
    const IViewStack& viewStack_;
    MaskOverlay maskOverlay_;
    std::map<const Node*, SharedCutout> cutouts_;
    Ref<TutorialOverlayView> overlayView_;
    std::shared_ptr<IViewLayer> stepLayer_;
    Ref<Camera> viewCamera_;
    bool stepInputWasEnabled_ = true;
};
