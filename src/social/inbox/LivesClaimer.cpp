#include "LivesClaimer.h"

#include "TeamInbox.h"
#include "cloud/inbox/IProfileInboxConsumer.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesManager.h"
#include "foundation/collections/contains.h"
#include "persistence/store/KorvanePlayerPrefs.h"

namespace teams {
int LivesClaimer::CountMissingLives() const {
    return lives_.LifeRegenerationMaxCount() - inventory_.Lives();
}

std::vector<std::string> LivesClaimer::GetLivesToFillUp(
    const std::vector<std::string>& lifeIds) const {
    const std::vector<std::string> unused = CollectLives(inbox_).LifeIds;
    std::vector<std::string> taken;
    for (const std::string& id : lifeIds)
        if (int(taken.size()) < CountMissingLives() && Contains(unused, id)) taken.push_back(id);
    return taken;
}

void LivesClaimer::Claim(const std::vector<std::string>& lifeIds) {
    const std::vector<std::string> taken = GetLivesToFillUp(lifeIds);
    if (taken.empty()) return;
    for (const std::string& id : taken) consumer_.ConsumeItem(id);
    inventory_.Add(InventoryItem::Life, int(taken.size()), "inboxReceivedLife");
    KorvanePlayerPrefs::WriteAtFrameEnd();
}
}  // namespace teams
