// The view before a dream, with the reward for it.
#pragma once
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"
#include "minigames/nightmares/VideoMatchLevelPregameView.h"

class NightmaresPregameView final : public VideoMatchLevelPregameView {
public:
    void Members(MemberList& m) override;
    void Initialize(const std::string& id, const ILevelCompletedRewards& levelRewards) override;

private:
    Ref<Text> storyCurrencyRewardText_, gemsRewardText_;
};
