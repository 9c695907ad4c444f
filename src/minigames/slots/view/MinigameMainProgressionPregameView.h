#pragma once
#include "minigames/slots/IMinigameMainProgressionPregameView.h"

class Text;

class MinigameMainProgressionPregameView final : public IMinigameMainProgressionPregameView {
public:
    void Members(MemberList& m) override;
    void Init(const IMinigame& minigame) override;
    void ShowReward(const RewardPackage& reward) override;

private:
    Ref<Text> title_, subTitle_, starsText_, coinsText_;
    Ref<Node> backgroundPivot_;
};

struct MinigamesMainProgressionAssetModel final : IMinigamesMainProgressionAssetModel {
    IMinigameMainProgressionPregameView& CreateMinigameMainProgressionPreGameView() override;
};
