#pragma once
#include "InventoryAnalyticsReporter.h"

namespace Inventory {
struct PersistableState;
}
struct IAccount;
struct IAnalyticsContextProvider;
struct IFlowStack;
struct IMainLevels;
template <class T> struct IUserSettingsGetter;

class InventoryAnalyticsDataProvider : public IAnalyticsDataProvider {
public:
    InventoryAnalyticsDataProvider(const IAnalyticsContextProvider& context,
                                   const IFlowStack& flowStack, const IMainLevels& mainLevels,
                                   const IAccount& account,
                                   const IUserSettingsGetter<Inventory::PersistableState>& items)
        : context_(context),
          flowStack_(flowStack),
          mainLevels_(mainLevels),
          account_(account),
          items_(items) {}

    AnalyticsUserData GetUserData() const override;

private:
    const IAnalyticsContextProvider& context_;
    const IFlowStack& flowStack_;
    const IMainLevels& mainLevels_;
    const IAccount& account_;
    const IUserSettingsGetter<Inventory::PersistableState>& items_;
};
