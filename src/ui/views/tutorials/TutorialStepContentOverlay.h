// The veil over a step's view, with holes for the elements that the step points out.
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
    // The hole is as large as the element's world scale.
    virtual void AddHighlight(const Node& element, HighlightShape shape) = 0;
    virtual void UpdateHighlight(const Node& element) = 0;
};

class TutorialStepContentOverlay : public ITutorialStepContentOverlay {
public:
    TutorialStepContentOverlay(IViewPresentation& viewPresentation, const IViewStack& viewStack)
        : viewPresentation_(viewPresentation), viewStack_(viewStack) {}

    // stepView must be on the stack. addContent is called before the overlay is shown.
    TutorialOverlayView& CreateOverlay(const IView& stepView,
                                       const std::function<void(Node&)>& addContent);
    Routine DestroyOverlay();  // ends when the overlay has left the screen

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
