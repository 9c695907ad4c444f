// The content of one level. Creates the part behind the board first, then the one around it.
#pragma once
#include "IGameViewContent.h"

class GameViewContentAssetInstances : public IGameViewContentAssets {
public:
    explicit GameViewContentAssetInstances(IGameViewContentFactory& gameViewContentFactory)
        : factory_(gameViewContentFactory) {}

    Routine LoadAssets(LevelPlayingContext context) {
        co_yield factory_.CreateBackgroundContent(context, background_);
        co_yield factory_.CreateViewContent(context, content_);
    }

    Ref<IGameViewContent> GetGameViewContent() const override { return content_; }
    Ref<IGameViewBackgroundContent> GetGameViewBackgroundContent() const override {
        return background_;
    }

private:
    IGameViewContentFactory& factory_;
    EnumeratorResult<Ref<IGameViewContent>> content_;
    EnumeratorResult<Ref<IGameViewBackgroundContent>> background_;
};
