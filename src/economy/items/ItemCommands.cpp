#include "ItemCommands.h"

#include "UnlimitedItemsProvider.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/grants/ParsedItems.h"
#include "economy/times/IUnlimitedItems.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
void PrintItem(const GameItemId& id, const IGameItemAmountGetter& amounts,
               const IUnlimitedItems& unlimitedItems) {
    std::string line = Format("{0} {1}", ToText(id), amounts.TryGetAmount(id).value_or(0));
    if (UnlimitedItemsProvider::IsUnlimitedType(id))
        line += Format(" {0}", unlimitedItems.GetTimeLeftInSeconds(id.item));
    PrintLine(line);
}
}  // namespace

ItemCommands::ItemCommands(Commands& commands, IGameItemsDistributor& distributor,
                           const IGameItemInfoProviderRegistry& infos,
                           const IGameItemAmountGetter& amounts,
                           const IUnlimitedItems& unlimitedItems) {
    commands.Add("Items.Give", "Grants items as one package: ID AMOUNT [ID AMOUNT …]", {{"items"}},
                 [&commands, &distributor](RestOfLine line) {
                     auto items = ReadItems(line.text);
                     if (!items) return commands.Fail(items.error());
                     const std::string refused = GrantItems(distributor, std::move(*items));
                     if (!refused.empty()) commands.Fail(refused);
                 });
    commands.Add("Items.Print",
                 "Prints the amount of each item, and the seconds left if it is unlimited",
                 [&infos, &amounts, &unlimitedItems] {
                     for (const GameItemIdInfo& info : GameItemIdInfoExtractor::Extract(infos))
                         PrintItem(info.id, amounts, unlimitedItems);
                 });
}
