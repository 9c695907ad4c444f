#include "MinigameFlowAssets.h"

#include "ILevelSelectView.h"
#include "engine/draw/picture.h"
#include "foundation/records/marks.h"
#include "ui/languages/L.h"

void MinigameFlowAssets::Members(MemberList& m) {
    m("levelSelectView", levelSelectView_);
    m("icon", icon_);
    m("pregameBackground", pregameBackground_);
    m("displayName", displayName_, Mark::SourceText);
    m("subtitle", subtitle_, Mark::SourceText);
}

std::string MinigameFlowAssets::DisplayName() const { return L::Get(displayName_); }
std::string MinigameFlowAssets::PregameSubtitle() const {
    return subtitle_.empty() ? "" : L::Get(subtitle_);
}

ILevelSelectView* MinigameFlowAssets::CreateLevelSelectView() const {
    return levelSelectView_ ? &CreateView<ILevelSelectView>(levelSelectView_) : nullptr;
}
