#include "WrittenItems.h"

#include "IGameItemInfoProvider.h"
#include "IGameItemsDistributor.h"
#include "foundation/console/commands.h"
#include "foundation/text/strings.h"

#include <algorithm>

WrittenItems ReadItems(std::string_view line) {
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

WrittenItems ReadKnownItems(std::string_view line, const IGameItemInfoProviderRegistry& infos) {
    WrittenItems items = ReadItems(line);
    if (!items) return items;
    if (items->empty()) return std::unexpected("No item is named");
    const auto known = GameItemIdInfoExtractor::Extract(infos);
    for (const GameItemAmount& item : *items) {
        if (std::ranges::find(known, item.id, &GameItemIdInfo::id) == known.end())
            return std::unexpected(Format("There is no item \"{0}\"", ToText(item.id)));
        if (item.amount < 1)
            return std::unexpected(
                Format("{0} of \"{1}\" can't be given", item.amount, ToText(item.id)));
    }
    return items;
}

std::string GrantItems(IGameItemsDistributor& distributor, std::vector<GameItemAmount> items,
                       std::string descriptionOfOrigin) {
    std::string refused;
    const Connection listening = distributor.ItemNotConsumed.Connect(
        [&](const GameItemAmount& item, const std::string& reason) {
            refused += Format("{0}\"{1}\" wasn't taken: {2}", refused.empty() ? "" : "\n",
                              ToText(item.id), reason);
        });
    GameItemsDistributionPackage grant{.descriptionOfOrigin = std::move(descriptionOfOrigin)};
    grant.package.items = std::move(items);
    distributor.Distribute(grant);
    return refused;
}
