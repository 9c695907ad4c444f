#include "InboxCommands.h"

#include "economy/inbox/IInbox.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesManager.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

static std::string WhyNot(const IInboxItem& item, const IInventoryManager& inventory,
                          const ILivesManager& lives) {
    if (item.ItemType() != "life") return "Nobody knows how to use a \"" + item.ItemType() + "\"";
    return inventory.Lives() < lives.LifeRegenerationMaxCount() ? "" : "All lives are there";
}

// All in one frame, and on the disk with it: whatever happens then, it has paid once.
static void Use(IInboxItem& item, IInventoryManager& inventory) {
    item.Consume();
    inventory.Add(InventoryItem::Life, 1, "inboxReceivedLife");
    KorvanePlayerPrefs::WriteWithThisFrame();
}

InboxCommands::InboxCommands(Commands& commands, const IInbox& inbox, IInventoryManager& inventory,
                             const ILivesManager& lives) {
    commands.Add("Inbox.Print", "What others have sent: id, type and sender", [&inbox] {
        for (const auto& item : inbox.GetAll())
            PrintLine(Format("{0} {1} {2}", item->Id(), item->ItemType(), item->Sender().Name));
    });
    const auto ids = [&inbox] {
        std::vector<std::string> all;
        for (const auto& item : inbox.GetAll()) all.push_back(item->Id());
        return all;
    };
    commands.Add("Inbox.Use", "Takes what somebody has sent, by default the oldest", {{"id", ids}},
                 [&](std::optional<std::string> id) {
                     const InboxItems all = inbox.GetAll();
                     const auto item =
                         id ? std::ranges::find(all, *id, [](const auto& one) { return one->Id(); })
                            : all.begin();
                     if (item == all.end())
                         return commands.Fail(id ? "The inbox has no \"" + *id + "\""
                                                 : "The inbox is empty");
                     const std::string why = WhyNot(**item, inventory, lives);
                     why.empty() ? Use(**item, inventory) : commands.Fail(why);
                 });
}
