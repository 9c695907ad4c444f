#include "MainLevelButtonVisuals.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "foundation/text/format.h"
#include "level/next/IEndOfContentLevels.h"
#include "level/next/IMainProgressionModel.h"
#include "ui/languages/L.h"

void MainLevelButtonVisualInfo::Members(MemberList& m) {
    m("difficulty", difficulty);
    m("buttonSprite", buttonSprite);
    m("levelNumber", levelNumber);
}

void MainLevelButtonVisuals::Members(MemberList& m) {
    m("mainLevelButtonImage", mainLevelButtonImage_);
    m("mainLevelButtonInfo", mainLevelButtonInfo_);
}

void MainLevelButtonVisuals::Inject(IEndOfContentLevels& endOfContentLevels,
                                    IMainProgressionModel& mainProgression) {
    const auto next = endOfContentLevels.GetNext();
    if (!next) return;
    for (const MainLevelButtonVisualInfo& info : mainLevelButtonInfo_) {
        const bool fits = info.difficulty == next->difficulty;
        info.levelNumber->Owner().SetActive(fits);
        if (!fits) continue;
        mainLevelButtonImage_->picture = info.buttonSprite;
        info.levelNumber->Set(Format(L::Get("Level {0}"), mainProgression.GetProgress() + 1));
    }
}
