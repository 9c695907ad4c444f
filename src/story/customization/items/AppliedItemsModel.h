// Stores in the save what the player's items have been used for.
#pragma once
#include "IAppliedItemsModel.h"
#include "foundation/records/members.h"

#include <map>

struct ICustomizationItemsModel;
struct IUserSettings;

struct AppliedVariationsState {
    std::vector<std::string> Variations;  // ids of items, in the order in which they were used

    void Members(MemberList& m) { m("v", Variations); }
    bool Has(const std::string& itemId) const;
    bool Add(const std::string& itemId);  // false if it's there already
};

struct AppliedVariationsPersistableState {
    std::map<std::string, AppliedVariationsState> AppliedVariations;  // by customizable
    bool IgnoreWarning = false;

    void Members(MemberList& m);
    // Whatever was used on either device stays used.
    void MergeFromOther(const AppliedVariationsPersistableState& newest,
                        const AppliedVariationsPersistableState* last);
};

class AppliedItemsModel final : public IAppliedItemsModel {
public:
    explicit AppliedItemsModel(IUserSettings& userSettings) : userSettings_(userSettings) {}

    void Clear() override;
    void ApplyItem(const std::string& customizableId, const std::string& itemId) override;
    bool IsItemApplied(const std::string& customizableId, const std::string& itemId) const override;
    int NumCustomizablesHavingItemApplied(const std::string& itemId) const override;
    bool IgnoreWarning() const override;
    void SetIgnoreWarning(bool ignore) override;

private:
    IUserSettings& userSettings_;
};

class AvailableCustomizationItemModel final : public IAvailableCustomizationItemModel {
public:
    AvailableCustomizationItemModel(const IAppliedItemsModel& appliedItemsModel,
                                    const ICustomizationItemsModel& customizationItemsModel)
        : appliedItemsModel_(appliedItemsModel),
          customizationItemsModel_(customizationItemsModel) {}
    int GetNumAvailable(const std::string& id) const override;

private:
    const IAppliedItemsModel& appliedItemsModel_;
    const ICustomizationItemsModel& customizationItemsModel_;
};
