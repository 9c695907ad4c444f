// The pop-ups of a season. One begins it, one ends it.
#pragma once
#include "SeasonPassFlows.h"
#include "foundation/time/date.h"
#include "liveops/outreach/IDeepLinkHandlersRegistry.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/seasonpass/SeasonPassClientConfig.h"

template <class T> struct IConfigGetter;

class SeasonPassIntroViewPlacement : public IPlacementRunnableCanBreak {
public:
    explicit SeasonPassIntroViewPlacement(const SeasonPassFlowServices& services)
        : services_(services) {}
    std::string ID() const override { return "SeasonPass2IntroView"; }
    Routine Run(IPlacementViewMediator& views, EnumeratorResult<bool> breakFlow) override;

private:
    Routine Show(IPlacementViewMediator* views, EnumeratorResult<bool> breakFlow) const;
    const SeasonPassFlowServices& services_;
};

class SeasonPassDeepLinkPlacement : public IPlacementRunnableCanBreak, public IDeepLinkHandler {
public:
    SeasonPassDeepLinkPlacement(const SeasonPassFlowServices& services,
                                SeasonPassIntroViewPlacement& intro)
        : services_(services), intro_(intro) {}
    std::string ID() const override { return "SeasonPass2DeepLink"; }
    Routine Run(IPlacementViewMediator& views, EnumeratorResult<bool> breakFlow) override;

    std::string GetDomain() const override { return "season-pass"; }
    void Handle(const DeepLink&) override { showRequested_ = true; }

private:
    const SeasonPassFlowServices& services_;
    SeasonPassIntroViewPlacement& intro_;
    bool showRequested_ = false;
};

// Reminds players who haven't bought the pass that the season will end soon.
class SeasonPassReminder {
public:
    SeasonPassReminder(const SeasonPassViewServices& services,
                       const IConfigGetter<SeasonPassClientConfig>& config)
        : services_(services), config_(config) {}
    bool ShouldShowReminder() const;
    void SetAsReminded();

private:
    const SeasonPassViewServices& services_;
    const IConfigGetter<SeasonPassClientConfig>& config_;
    PlayerPrefsSignedString slot_{"SeasonPass2", "ReminderState"};
};

class SeasonPassReminderPlacement : public IPlacementRunnableCanBreak {
public:
    SeasonPassReminderPlacement(const SeasonPassFlowServices& services,
                                const IConfigGetter<SeasonPassClientConfig>& config)
        : services_(services), reminder_(services.views, config) {}
    std::string ID() const override { return "SeasonPass2Reminder"; }
    Routine Run(IPlacementViewMediator& views, EnumeratorResult<bool> breakFlow) override;

private:
    Routine Show(IPlacementViewMediator* views);
    std::vector<SeasonPassRewardState> UnlockableRewards() const;

    const SeasonPassFlowServices& services_;
    SeasonPassReminder reminder_;
};

// Ends the season if that is due. Runs as a pop-up, and when the side button is pressed.
class SeasonPassEndFlow : public IPlacementRunnableNoBreak {
public:
    explicit SeasonPassEndFlow(const SeasonPassViewServices& services) : services_(services) {}
    std::string ID() const override { return "SeasonPass2EndPlacement"; }
    Routine Run(IPlacementViewMediator& views) override;
    Routine Run();
    bool IsDue() const;  // the season's time is up, or seasons are switched off

private:
    Routine End(IViewPresentation* viewPresentation);

    const SeasonPassViewServices& services_;
    bool isRunning_ = false;
};
