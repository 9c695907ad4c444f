// Asks the player for a review every few levels. Five stars lead to the store. Players who are less
// happy can say why, and customer support reads it.
#pragma once
#include "AskForReviewFlows.h"
#include "FeedBackRunner.h"
#include "boot/configuration/IConfigGetter.h"
#include "liveops/placements/IPlacementRunnable.h"

class QuestionTurn;
struct IMainLevels;
struct IStoreLauncher;

struct ReviewConfig {
    bool Enabled = true;
    int LevelInterval = 0;  // 0 means never
    int CoinsRewardAmount = 0;
    bool CoinsRewardEnabled = true;

    void Members(MemberList& m) {
        m("Enabled", Enabled);
        m("AskForReviewEveryNthLevel", LevelInterval);
        m("CoinsRewardAmount", CoinsRewardAmount);
        m("CoinsRewardEnabled", CoinsRewardEnabled);
    }
};

class ReviewRunner final : public IPlacementRunnableNoBreak {
public:
    ReviewRunner(IPersistentDataHandler& persistentData, IConfigGetter<ReviewConfig>& config,
                 const IMainLevels& mainLevels, IAskForReviewFlowFactory& flowFactory,
                 IStoreLauncher& storeLauncher, IFeedBackRunner& feedBackRunner,
                 QuestionTurn& questions, IPlacementRunnableRegistry& registry)
        : persistentData_(persistentData),
          config_(config),
          mainLevels_(mainLevels),
          flowFactory_(flowFactory),
          storeLauncher_(storeLauncher),
          feedBackRunner_(feedBackRunner),
          questionTurn_(questions) {
        registry.Register(*this);
    }
    std::string ID() const override { return "ReviewManager"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    bool IsTimeToAsk(int level) const;
    Routine ShowRewards();

    IPersistentDataHandler& persistentData_;
    IConfigGetter<ReviewConfig>& config_;
    const IMainLevels& mainLevels_;
    IAskForReviewFlowFactory& flowFactory_;
    IStoreLauncher& storeLauncher_;
    IFeedBackRunner& feedBackRunner_;
    QuestionTurn& questionTurn_;
};
