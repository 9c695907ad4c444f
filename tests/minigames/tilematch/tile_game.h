// A level from a text, played without a window.
#pragma once
#include "foundation/records/json_text.h"
#include "foundation/time/clock.h"
#include "minigames/tilematch/GameplayContext.h"
#include "minigames/tilematch/TileMatchLevel.h"

#include <gtest/gtest.h>

namespace tiles {
// Returns the first error, or an empty string.
inline std::string ReadLevel(const std::string& text, TileMatchLevel& level) {
    // A text that can't be parsed leaves the level untouched. Otherwise the members add their
    // problems to one list, and its first entry is returned.
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return document.error();
    std::vector<std::string> problems;
    document->Top().Read(memberType<TileMatchLevel>, &level, problems);
    return problems.empty() ? "" : problems.front();
}

inline TileMatchLevel LevelFrom(const std::string& text) {
    TileMatchLevel level;
    EXPECT_EQ(ReadLevel(text, level), "");
    return level;
}

// Places are given as in the level's text.
struct TileGame {
    explicit TileGame(const std::string& text)
        : level(LevelFrom(text)),
          middle(level.Middle()),
          context(std::make_unique<GameplayContext>(level, config, sounds)) {}

    GameplayContext* operator->() const { return context.get(); }
    // Moves the level's middle to LevelPosX and LevelPosY: with the middle at (1, 0), the place
    // (2, 0) comes to lie 1 to the right of that point.
    Vector2 On(Vector2 place) const {
        return place - middle + Vector2{config.LevelPosX, config.LevelPosY};
    }
    void Touch(Vector2 place) const { context->Tap(On(place)); }
    void Take(Vector2 place) const {
        Touch(place);
        context->Settle();
    }
    // The scope fixes the step for the whole loop. A remainder still runs a full frame, and zero
    // or less runs none.
    void Pass(float seconds) const {
        for (const FixedStepScope frame(1 / 60.0f); seconds > 0; seconds -= 1 / 60.0f)
            context->OnUpdate();
    }
    // The top cloth in this place, even if it's gone.
    TileController& At(Vector2 place) const {
        // Positions must match exactly. Of several cloths the highest layer wins, and the first
        // one found among equal layers.
        TileController* found = nullptr;
        for (TileController& tile : context->gameManager.TotalTileControllerOnMap)
            if (Vector2(tile.Data.MapPos) == On(place) &&
                (!found || tile.Data.Layer > found->Data.Layer))
                found = &tile;
        return found ? *found : throw std::runtime_error("Nothing lies there");
    }
    std::string Tray() const {
        std::string text;
        for (const TileController* const tile : context->tileCollector.TileOrder)
            text += tile->Data.TileImgName + " ";
        return text;
    }

    // Members are initialized in this order, not in that of the constructor's list, so context has
    // to stay below the level, config and sounds that it is built from.
    const TileMatchGameConfig config;
    NoSounds sounds;
    const TileMatchLevel level;
    const Vector2 middle;
    const std::unique_ptr<GameplayContext> context;
};
}  // namespace tiles
