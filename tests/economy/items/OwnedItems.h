// The inventory of a new player, with the items that are in content. Records analytics.
#pragma once
#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "economy/items/InventoryAnalyticsReporter.h"
#include "economy/items/InventoryEvents.h"
#include "economy/items/InventoryService.h"
#include "engine/node/content_check.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"

class OwnedItems {
public:
    // Adds the sections of other modules, for tests that need more of the document.
    using AddSections = void (*)(SettingsSections&);

    explicit OwnedItems(AddSections others = [](SettingsSections&) {}) : sections_(With(others)) {}

    OpenedStore store;
    SynchronizerSlot synchronizer;

private:
    static SettingsSections With(AddSections others) {
        FiberCtrl::Begin();
        SettingsSections sections;
        sections.Add<Inventory::PersistableState>("in", Table::Private);
        others(sections);
        return sections;
    }

    struct Services : IExternalAnalytics {
        void RegisterListener(IExternalAnalyticsListener&) override {}
        void Track(std::string_view eventName, const ExternalValue& value) override {
            told += Format("{0}={1} ", eventName, ToText(value));
        }
        std::string told;
    };

    struct Seamstress : IAnalyticsDataProvider {
        AnalyticsUserData GetUserData() const override {
            return {.context = "Shop",
                    .flowLocation = "Main/Shop",
                    .userLives = 3,
                    .userProgression = 41};
        }
    };

    const SettingsSections sections_;
    const Seamstress player_;
    Templates templates_{ReadFilesBelow(SOURCE_FOLDER "/content")};

public:
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections_};
    RecordingAnalytics analytics{AddInventoryEvents};
    Services externalAnalytics;
    InventoryAnalyticsReporter inventoryAnalytics{analytics, externalAnalytics, player_};
    UserSettingsGetter<Inventory::PersistableState> state{document};
    IInventoryService& inventory = service_;

private:
    InventoryService service_{document, state, inventoryAnalytics};
};
