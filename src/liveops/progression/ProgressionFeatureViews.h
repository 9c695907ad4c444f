// The two views that each feature has which opens at a level: the intro says what it is, the info
// how it works. A template puts one of them on its root; its close button calls "InvokeClose".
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

// Shows one of them until the player closes it. Without its art nothing is shown.
class ProgressionFeatureViewController : public IFlow {
public:
    ProgressionFeatureViewController(IProgressionFeatureAssets& assets,
                                     IViewPresentation& viewPresentation)
        : assets_(assets), viewPresentation_(viewPresentation) {}

    Routine Run() override;
    Event<> ViewShown;  // it has arrived

protected:
    IProgressionFeatureAssets& assets_;

private:
    virtual ProgressionFeatureView& CreateView() = 0;
    Routine Stay(Ref<ProgressionFeatureView> view);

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

// Remembers what has been seen, whoever has shown it.
class ProgressionFeatureViewsTracker {
public:
    ProgressionFeatureViewsTracker(ProgressionFeatureViewController& infoViewController,
                                   ProgressionFeatureViewController& introViewController,
                                   const std::string& featureId, IProgressionFeaturesModel& model);

private:
    const Connection infoShown_, introShown_;
};
