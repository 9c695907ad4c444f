#pragma once
#include "minigames/slots/IMinigameMainProgressionPregameView.h"

class Text;

class MinigameMainProgressionPregameView final : public IMinigameMainProgressionPregameView {
public:
    void Members(MemberList& m) override;
    void Init(const IMinigame& minigame) override;

private:
    Ref<Text> title_, subTitle_;
    Ref<Node> backgroundPivot_;
};

struct MinigamesMainProgressionAssetModel final : IMinigamesMainProgressionAssetModel {
    IMinigameMainProgressionPregameView& CreateMinigameMainProgressionPreGameView() override;
};
