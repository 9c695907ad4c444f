#include "ProgressionFeatureViews.h"

#include "ProgressionFeaturesModel.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

void ProgressionFeatureView::Actions(ActionList& a) {
    a("InvokeClose", [this] { waitingForClose_ = false; });
}

Routine ProgressionFeatureView::WaitForClose() {
    return WaitUntilAnswered(*this, [this] { return !waitingForClose_; });
}

Routine ProgressionFeatureViewController::Run() {
    if (!assets_.AreAssetsAvailable()) co_return;
    const Ref<ProgressionFeatureView> view = CreateView();
    co_yield ShowDuring(viewPresentation_, view, RunUntilClosed(view));
}

// A view that's closed while it's still opening counts as seen.
Routine ProgressionFeatureViewController::RunUntilClosed(Ref<ProgressionFeatureView> view) {
    co_yield viewPresentation_.WaitForAnimatingViews();
    ViewShown.Raise();
    if (view) co_yield view->WaitForClose();
}

ProgressionFeatureViewsTracker::ProgressionFeatureViewsTracker(
    ProgressionFeatureViewController& infoViewController,
    ProgressionFeatureViewController& introViewController, const std::string& featureId,
    IProgressionFeaturesModel& model)
    : infoShown_(infoViewController.ViewShown.Connect(
          [&model, featureId] { model.SetInfoViewHasBeenSeen(featureId, true); })),
      introShown_(introViewController.ViewShown.Connect(
          [&model, featureId] { model.SetIntroViewHasBeenSeen(featureId, true); })) {}
