// The intro, which is shown once, when a mail run starts, and the info view, which opens with an
// info button.
#pragma once
#include "LevelRushAssetModel.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/flows/flow.h"
#include "ui/views/stack/GenericView.h"

#include <map>

// The views and buttons here only turn named actions into events, and the classes after them
// react. A button's Pressed event reaches the lifecycle handler, which pushes a LevelRushInfoFlow,
// and the flow shows the view until CloseClicked. The intro needs neither button nor flow, because
// its controller has a Run of its own. The flow, the handler and the controller keep references to
// their services, which must outlive them.
struct IUserSettings;
struct IViewPresentation;
struct LevelRushPersistentData;
template <class T> struct IUserSettingsGetter;

struct LevelRushInfoView : GenericView {
    void Actions(ActionList& a) override {
        a("InvokeClose", [this] { CloseClicked.Raise(); });
    }
    Event<> CloseClicked;
};
// Inherits the close action and CloseClicked, so it's closed in the same way as the info view.
struct LevelRushIntroView : LevelRushInfoView {};

// An info button, for any screen.
struct LevelRushInfoButton : ComponentLifecycleBroadcaster {
    void Actions(ActionList& a) override {
        a("InvokePressed", [this] { Pressed.Raise(); });
    }
    Event<> Pressed;
};

class LevelRushInfoFlow : public IFlow {
public:
    LevelRushInfoFlow(IViewPresentation& viewPresentation, LevelRushFeatureAssets& assets)
        : viewPresentation_(viewPresentation), assets_(assets) {}
    Routine Run() override;

private:
    IViewPresentation& viewPresentation_;
    LevelRushFeatureAssets& assets_;
};

class LevelRushInfoButtonLifecycleHandler : ComponentLifecycleHandler<LevelRushInfoButton> {
public:
    LevelRushInfoButtonLifecycleHandler(IFlowStack& flowStack, IViewPresentation& viewPresentation,
                                        LevelRushFeatureAssets& assets);

private:
    void InitializeComponent(LevelRushInfoButton& button) override;
    void TeardownComponent(LevelRushInfoButton& button) override { pressed_.erase(&button); }
    void OnPressed();

    IFlowStack& flowStack_;
    IViewPresentation& viewPresentation_;
    LevelRushFeatureAssets& assets_;
    // Holds one connection for each button, by address. Initializing a button again replaces its
    // entry, and teardown must erase it before the address becomes invalid.
    std::map<const LevelRushInfoButton*, Connection> pressed_;
};

class LevelRushIntroViewController {
public:
    LevelRushIntroViewController(IViewPresentation& viewPresentation,
                                 LevelRushFeatureAssets& assets, IUserSettings& userSettings,
                                 const IUserSettingsGetter<LevelRushPersistentData>& clientData)
        : viewPresentation_(viewPresentation),
          assets_(assets),
          userSettings_(userSettings),
          clientData_(clientData) {}
    // Sets HasSeenIntroView but doesn't read it, so the caller has to decide whether the intro is
    // due.
    Routine Run() const;

private:
    IViewPresentation& viewPresentation_;
    LevelRushFeatureAssets& assets_;
    IUserSettings& userSettings_;
    const IUserSettingsGetter<LevelRushPersistentData>& clientData_;
};
