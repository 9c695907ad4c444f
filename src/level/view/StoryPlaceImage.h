// The background of levels: the place in which the story currently plays. In hard levels, it's
// evening there.
#pragma once
#include "engine/canvas/image.h"
#include "level/context/ILevelPlayingContextVisuals.h"

#include <vector>

struct ILocationSwitcher;

struct StoryPlacePictures {
    std::string scene;  // the id of the place's scene
    const Picture *day = nullptr, *evening = nullptr;

    void Members(MemberList& m);
};

struct IInjectStoryPlace {
    virtual ~IInjectStoryPlace() = default;
    virtual void Inject(ILocationSwitcher& story) = 0;
};

class StoryPlaceImage : public Component,
                        public ILevelPlayingContextVisuals,
                        public IInjectStoryPlace {
public:
    void Members(MemberList& m) override;
    void Inject(ILocationSwitcher& story) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    void Show();

    Ref<Image> image_;
    std::vector<StoryPlacePictures> places_;  // the first one is also used for unknown places
    bool isEvening_ = false;
    const ILocationSwitcher* locationSwitcher_ = nullptr;
};
