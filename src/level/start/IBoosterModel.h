// The boosters that the game offers, and how many of them the player has.
#pragma once
#include "economy/items/IInventoryService.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <memory>

struct BoosterMetaData {
    std::string id;  // its key in the inventory, as in InventoryItem
    // 5: from level 6 on. A level with a tutorial about this booster must not come earlier, because
    // the tutorial would wait for a button that is locked.
    int unlockAtLevelIndex = 0;
    bool preGame = false;  // picked before the level, not used while it is played
    std::string shopItemIdentifier;
    std::string sprite;
    std::string deactivedSprite;          // while it can't be used; if left out, `sprite`
    std::string name, inGameDescription;  // untranslated; pass to L::Get
    int unlockedReward = 0;               // how many the player gets when it's unlocked

    void Members(MemberList& m) {
        m("id", id);
        m("unlockAtLevelIndex", unlockAtLevelIndex);
        m("preGame", preGame);
        m("shopItemIdentifier", shopItemIdentifier);
        m("sprite", sprite);
        m("deactivedSprite", deactivedSprite);
        m("name", name, Mark::SourceText);
        m("inGameDescription", inGameDescription, Mark::SourceText);
        m("unlockedReward", unlockedReward);
    }
    void OnMembersRead() {
        if (deactivedSprite.empty()) deactivedSprite = sprite;
    }
};

struct IBoosterDefinition {
    virtual ~IBoosterDefinition() = default;
    virtual const BoosterMetaData& MetaData() const = 0;
    virtual int GetAmountInInventory() const = 0;
    virtual bool HasFreeToken() const = 0;
    virtual bool TrySpendFreeToken(AnalyticsTag analyticsTag) = 0;
    virtual bool HasUnlimited() const = 0;  // free right now
};

struct IBoosterModel {
    virtual ~IBoosterModel() = default;
    // In the order of the content file.
    virtual const std::vector<std::unique_ptr<IBoosterDefinition>>& Boosters() const = 0;
    virtual IBoosterDefinition* GetBoosterDefinition(std::string_view boosterTypeId) const = 0;
    virtual int GetAmountInInventory(const std::string& boosterTypeId) const = 0;
    virtual void ConsumeBooster(const std::string& boosterTypeId, int amount,
                                AnalyticsTag analyticsTag) = 0;
};
