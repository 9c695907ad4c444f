// Opens the screens of a season.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "liveops/seasonpass/ISeasonPassRewards.h"
#include "persistence/store/KorvanePlayerPrefs.h"

class SeasonPassAssetLoader;
class SeasonPassMainView;
class SeasonPassRules;
class SeasonPassShowPurchasesButtonController;
class SeasonPassSystemComposer;
struct IViewPresentation;

struct SeasonPassViewServices {
    SeasonPassSystemComposer& season;
    SeasonPassRules& rules;
    SeasonPassAssetLoader& assets;
    IViewPresentation& viewPresentation;
};

// Shows how a season works. The view opens by itself once on each device.
class SeasonPassInfoViewController {
public:
    explicit SeasonPassInfoViewController(const SeasonPassViewServices& services)
        : services_(services) {}
    void ShowInfoView();  // does nothing if it's open
    void ShowIfFirstTime();

private:
    Routine Show() const;

    const SeasonPassViewServices& services_;
    PlayerPrefsSignedString slot_{"SeasonPass2", "FirstInfoView"};
    Fiber fiber_;
};

struct SeasonPassFlowServices {
    const SeasonPassViewServices& views;
    SeasonPassInfoViewController& info;
    const SeasonPassShowPurchasesButtonController& purchasesButton;
};

// Shows the track until the player leaves it, or the season is over.
class SeasonPassMainFlow : public IFlow {
public:
    // Pop-ups must pass in the presentation that their Run function receives.
    SeasonPassMainFlow(const SeasonPassFlowServices& services, IViewPresentation& viewPresentation)
        : services_(services), viewPresentation_(viewPresentation) {}
    Routine Run() override;

private:
    Routine RunUntilClosed(Ref<SeasonPassMainView> view);
    void UpdateView(SeasonPassMainView& view) const;
    void Claim(const SeasonPassRewardIdentifier& rewardIdentifier) const;

    const SeasonPassFlowServices& services_;
    IViewPresentation& viewPresentation_;
};
