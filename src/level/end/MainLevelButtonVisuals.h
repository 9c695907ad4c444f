// The button for the next level shows the level's number, and its difficulty by its colour.
#pragma once
#include "board/level/LevelBasicData.h"
#include "engine/node/component.h"
#include "engine/node/object.h"
#include "level/next/IInjectNextMainLevel.h"

#include <vector>

class Image;
class Text;
struct Picture;

struct MainLevelButtonVisualInfo {
    LevelDifficulty difficulty{};
    const Picture* buttonSprite = nullptr;
    Ref<Text> levelNumber;

    void Members(MemberList& m);
};

class MainLevelButtonVisuals : public Component, public IInjectNextMainLevel {
public:
    void Members(MemberList& m) override;
    void Inject(IEndOfContentLevels& endOfContentLevels,
                IMainProgressionModel& mainProgression) override;

private:
    Ref<Image> mainLevelButtonImage_;
    std::vector<MainLevelButtonVisualInfo> mainLevelButtonInfo_;
};
