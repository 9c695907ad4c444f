#include "MinigameMainProgressionPregameView.h"

#include "engine/canvas/text.h"
#include "minigames/frame/IMinigame.h"

void MinigameMainProgressionPregameView::Members(MemberList& m) {
    m("title", title_);
    m("subTitle", subTitle_);
    m("backgroundPivot", backgroundPivot_);
}

void MinigameMainProgressionPregameView::Init(const IMinigame& minigame) {
    title_->Set(minigame.DisplayName());
    subTitle_->Set(minigame.PregameSubtitle());
    minigame.CreatePregameBackground(*backgroundPivot_);
}

IMinigameMainProgressionPregameView&
MinigamesMainProgressionAssetModel::CreateMinigameMainProgressionPreGameView() {
    return CreateView<IMinigameMainProgressionPregameView>(
        "MinigamesMainProgression/MinigameMainProgressionPreGameView");
}
