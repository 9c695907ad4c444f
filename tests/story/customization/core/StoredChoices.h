// A player's choices, in a save on the disk.
#pragma once
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "story/customization/core/CustomizationModel.h"

class StoredChoices {
public:
    // Returns what the game would load at its next start if it were killed now.
    CustomizationPersistableState OnDisk() {
        Workers::Finish();
        store_.Reopen();
        return *UserSettingsManager(0, synchronizer_, {}, nullptr, sections_)
                    .GetSettings<CustomizationPersistableState>();
    }
    CustomizationPersistableState& Section() {
        return *document.GetSettings<CustomizationPersistableState>();
    }

private:
    static SettingsSections Sections() {
        FiberCtrl::Begin();
        SettingsSections sections;
        sections.Add<CustomizationPersistableState>("props", Table::Private);
        return sections;
    }

    OpenedStore store_;
    SynchronizerSlot synchronizer_;
    const SettingsSections sections_ = Sections();

public:
    UserSettingsManager document{0, synchronizer_, {}, nullptr, sections_};
    CustomizationModel model{document};
};
