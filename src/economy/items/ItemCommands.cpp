#include "ItemCommands.h"

#include "IGameItemAmountGetter.h"
#include "IGameItemInfoProvider.h"
#include "IGameItemsDistributor.h"
#include "IUnlimitedItems.h"
#include "UnlimitedItemsProvider.h"
#include "foundation/console/commands.h"
#include "foundation/text/strings.h"

namespace {
// "Inventory.Coin 100 LivesManager.UnlimitedLives 3600"
std::expected<std::vector<GameItemAmount>, std::string> ReadItems(std::string_view line) {
    std::vector<std::string> words;
    for (const std::string_view word : Split(line, ' '))
        if (!word.empty()) words.emplace_back(word);
    if (words.size() % 2 != 0)
        return std::unexpected(Format("\"{0}\" has no amount", words.back()));
    std::vector<GameItemAmount> items;
    for (std::size_t i = 0; i < words.size(); i += 2) {
        GameItemAmount& item = items.emplace_back();
        FromText(words[i], item.id);
        if (!ReadWord(words[i + 1], memberType<int>, &item.amount).empty())
            return std::unexpected(
                Format("\"{0}\" is no whole number of \"{1}\"", words[i + 1], words[i]));
    }
    return items;
}

// What isn't taken, with the reasons.
std::string Grant(IGameItemsDistributor& distributor, std::vector<GameItemAmount> items) {
    std::string refused;
    const Connection listening = distributor.ItemNotConsumed.Connect(
        [&](const GameItemAmount& item, const std::string& reason) {
            refused += Format("{0}\"{1}\" wasn't taken: {2}", refused.empty() ? "" : "\n",
                              ToText(item.id), reason);
        });
    GameItemsDistributionPackage grant{.descriptionOfOrigin = "Console"};
    grant.package.items = std::move(items);
    distributor.Distribute(grant);
    return refused;
}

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
                     const std::string refused = Grant(distributor, std::move(*items));
                     if (!refused.empty()) commands.Fail(refused);
                 });
    commands.Add("Items.Print", "All items: how many, and the seconds left of unlimited ones",
                 [&infos, &amounts, &unlimitedItems] {
                     for (const auto& [id, name] : GameItemIdInfoExtractor::Extract(infos))
                         PrintItem(id, amounts, unlimitedItems);
                 });
}
