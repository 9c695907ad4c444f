// The two views of each feature that opens at a level: the intro presents it, and the info explains
// how it works. Templates have one of these classes on their root, and a close button that calls
// "InvokeClose".
#pragma once
#include "IProgressionFeatureAssets.h"
#include "foundation/events/event.h"
#include "foundation/flows/flow.h"
#include "ui/views/stack/GenericView.h"

struct IProgressionFeaturesModel;
struct IViewPresentation;

class ProgressionFeatureView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Routine WaitForClose();

private:
    bool waitingForClose_ = true;
};

class ProgressionFeatureIntroView : public ProgressionFeatureView {};
class ProgressionFeatureInfoView : public ProgressionFeatureView {};

// Shows one of these views until the player closes it. Shows nothing if the assets are missing.
class ProgressionFeatureViewController : public IFlow {
public:
    ProgressionFeatureViewController(IProgressionFeatureAssets& assets,
                                     IViewPresentation& viewPresentation)
        : assets_(assets), viewPresentation_(viewPresentation) {}

    Routine Run() override;
    Event<> ViewShown;  // when it has fully opened

protected:
    IProgressionFeatureAssets& assets_;

private:
    virtual ProgressionFeatureView& CreateView() = 0;
    Routine RunUntilClosed(Ref<ProgressionFeatureView> view);

    IViewPresentation& viewPresentation_;
};

class ProgressionFeatureIntroViewController final : public ProgressionFeatureViewController {
    using ProgressionFeatureViewController::ProgressionFeatureViewController;
    ProgressionFeatureView& CreateView() override { return assets_.CreateIntroView(); }
};

class ProgressionFeatureInfoViewController final : public ProgressionFeatureViewController {
    using ProgressionFeatureViewController::ProgressionFeatureViewController;
    ProgressionFeatureView& CreateView() override { return assets_.CreateInfoView(); }
};

// Remembers which views the player has seen, no matter what opened them.
class ProgressionFeatureViewsTracker {
public:
    ProgressionFeatureViewsTracker(ProgressionFeatureViewController& infoViewController,
                                   ProgressionFeatureViewController& introViewController,
                                   const std::string& featureId, IProgressionFeaturesModel& model);

private:
    const Connection infoShown_, introShown_;
};
