// Stores in the save which items the player owns.
#pragma once
#include "ICustomizationItemsModel.h"
#include "foundation/records/members.h"

#include <map>

struct IUserSettings;
template <class T> struct IConfigGetter;

struct CustomizationItemState {
    bool Visible = false, Seen = false;
    int Amount = 0;

    void Members(MemberList& m);
    bool operator==(const CustomizationItemState&) const = default;
};

struct CustomizationItemsPersistableState {
    std::map<std::string, CustomizationItemState> Items;

    void Members(MemberList& m) { m("items", Items); }
    // The larger amount wins.
    void MergeFromOther(const CustomizationItemsPersistableState& newest,
                        const CustomizationItemsPersistableState* last);
};

// ---------------------------------------------------------------- what all players begin with
struct CustomizationItemDefaults {
    std::string Id;
    int StartingAmount = 0;

    void Members(MemberList& m);
};

// The "CustomizationItems" section of the configuration.
struct CustomizationItemsConfig {
    std::vector<CustomizationItemDefaults> Defaults;

    void Members(MemberList& m);
};

struct ICustomizationItemDefaultsProvider {
    virtual ~ICustomizationItemDefaultsProvider() = default;
    virtual int GetStartingAmount(const std::string& id) = 0;
};

// Reads the amounts only once, so they don't change while the game runs.
class CustomizationItemDefaultsProvider final : public ICustomizationItemDefaultsProvider {
public:
    explicit CustomizationItemDefaultsProvider(IConfigGetter<CustomizationItemsConfig>& config)
        : config_(config) {}
    int GetStartingAmount(const std::string& id) override;

private:
    IConfigGetter<CustomizationItemsConfig>& config_;
    std::optional<std::map<std::string, int>> startingAmounts_;
};

// ---------------------------------------------------------------- what the player owns
class CustomizationItemsModel final : public ICustomizationItemsModel {
public:
    CustomizationItemsModel(IUserSettings& userSettings,
                            ICustomizationItemDefaultsProvider& defaultsProvider)
        : userSettings_(userSettings), defaultsProvider_(defaultsProvider) {}

    void SetVisible(const std::string& id, bool visible) override;
    bool GetVisible(const std::string& id) const override;
    void SetAmount(const std::string& id, int amount) override;
    int GetAmount(const std::string& id) const override;
    void SetSeen(const OptionalId& id, bool seen) override;
    bool GetSeen(const OptionalId& id) const override;
    bool IdExists(const OptionalId& id) const override;
    void Clear() override;

private:
    std::optional<CustomizationItemState> Find(const OptionalId& id) const;
    // Changes a value of an item, and returns the old one. An item that isn't stored yet begins
    // with its starting amount.
    template <class T> T Exchange(const std::string& id, T CustomizationItemState::* what, T value);

    IUserSettings& userSettings_;
    ICustomizationItemDefaultsProvider& defaultsProvider_;
};
