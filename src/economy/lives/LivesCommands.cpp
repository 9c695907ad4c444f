#include "LivesCommands.h"

#include "ILivesManager.h"
#include "ILivesTimer.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

LivesCommands::LivesCommands(Commands& commands, IInventoryService& inventory,
                             const ILivesManager& lives, const ILivesTimer& timer) {
    commands.Add("Lives.Print",
                 "Prints how many lives there are and their maximum, the seconds until the next "
                 "one, and the seconds of unlimited lives that are left",
                 [&inventory, &lives, &timer] {
                     PrintLine(Format(
                         "lives {0}\nmost {1}\nnext {2}\nunlimited {3}",
                         inventory.GetAmount(InventoryItem::Life), lives.LifeRegenerationMaxCount(),
                         timer.RegenerationTimeLeft(), timer.TimeLeftForInfiniteLives()));
                 });
    commands.Add("Lives.Use", "Spends a life, as a level does", [&commands, &inventory, &lives] {
        if (lives.IsOutOfLives()) return commands.Fail("There are no lives left");
        if (!lives.HasUnlimitedLives()) inventory.Consume(InventoryItem::Life, 1, "levelStarted");
    });
}
