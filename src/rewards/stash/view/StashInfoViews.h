// Views that explain collections, tokens and wild cards.
#pragma once
#include "engine/canvas/text.h"
#include "liveops/collections/LumoraCollectableItems.h"
#include "ui/views/stack/GenericView.h"

class StashInfoView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("DismissClicked", [this] { Dismissed.Raise(); });
    }
    Event<> Dismissed;
};

// Also shows how many tokens a duplicate is worth.
class StashTokensInfoView final : public StashInfoView {
public:
    void Members(MemberList& m) override { m("tokenTexts", tokenTexts_); }
    void Initialize(const LumoraCollectableItemsConfig& config) const;

private:
    struct TokenText {
        ::Rarity Rarity = ::Rarity::Basic;
        Ref<Text> text;

        void Members(MemberList& m) {
            m("rarity", Rarity);
            m("text", text);
        }
    };
    std::vector<TokenText> tokenTexts_;
};
