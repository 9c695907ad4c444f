// The ways through the screens of a season.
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

// How a season works. It comes by itself once on each device.
class SeasonPassInfoViewController {
public:
    explicit SeasonPassInfoViewController(const SeasonPassViewServices& services) : s_(services) {}
    void ShowInfoView();  // one at a time
    void ShowForTheFirstTime();

private:
    Routine Show() const;

    const SeasonPassViewServices& s_;
    PlayerPrefsSignedString slot_{"SeasonPass2", "FirstInfoView"};
    Fiber fiber_;
};

struct SeasonPassFlowServices {
    const SeasonPassViewServices& views;
    SeasonPassInfoViewController& info;
    const SeasonPassShowPurchasesButtonController& selling;
};

// The track. It stays until the player leaves it, or the season has gone.
class SeasonPassMainFlow : public IFlow {
public:
    // A pop-up shows it through the presentation that it got.
    SeasonPassMainFlow(const SeasonPassFlowServices& services, IViewPresentation& viewPresentation)
        : s_(services), viewPresentation_(viewPresentation) {}
    Routine Run() override;

private:
    Routine Stay(Ref<SeasonPassMainView> view);
    void UpdateView(SeasonPassMainView& view) const;
    void Claim(const SeasonPassRewardIdentifier& rewardIdentifier) const;

    const SeasonPassFlowServices& s_;
    IViewPresentation& viewPresentation_;
};
