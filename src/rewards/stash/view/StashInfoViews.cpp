#include "StashInfoViews.h"

#include "engine/canvas/text.h"

#include <algorithm>

void StashTokensInfoView::Initialize(const LumoraCollectableItemsConfig& config) const {
    for (const TokenText& one : tokenTexts_) {
        const auto found =
            std::ranges::find(config.ItemPointValues, one.Rarity, &ItemPointValue::Rarity);
        one.text->Set(found == config.ItemPointValues.end() ? "0" : std::to_string(found->Value));
    }
}
