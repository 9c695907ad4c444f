#include "InboxCommands.h"

#include "economy/inbox/IInbox.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

InboxCommands::InboxCommands(Commands& commands, const IInbox& inbox) {
    commands.Add("Inbox.Print", "Lists what others have sent: id, type and sender", [&inbox] {
        for (const auto& item : inbox.GetAll())
            PrintLine(Format("{0} {1} {2}", item->Id(), item->ItemType(), item->Sender().Name));
    });
}
