#include "ParsedItems.h"

#include "IGameItemsDistributor.h"
#include "IGivableItems.h"
#include "foundation/console/commands.h"
#include "foundation/text/strings.h"

ParsedItems ReadItems(std::string_view line) {
    const auto words = SplitWords(line);
    if (words.size() % 2 != 0)
        return std::unexpected(Format("\"{0}\" has no amount", words.back()));
    std::vector<GameItemAmount> items;
    for (std::size_t i = 0; i < words.size(); i += 2) {
        GameItemAmount& item = items.emplace_back();
        FromText(words[i], item.id);
        if (!ReadWord(std::string(words[i + 1]), memberType<int>, &item.amount).empty())
            return std::unexpected(
                Format("The amount of \"{1}\" must be a whole number, not \"{0}\"", words[i + 1],
                       words[i]));
    }
    return items;
}

ParsedItems ReadGivableItems(std::string_view line, const IGivableItems& givable) {
    ParsedItems items = ReadItems(line);
    if (!items) return items;
    if (items->empty()) return std::unexpected("Name at least one item");
    if (std::string why = givable.FindProblem(*items); !why.empty())
        return std::unexpected(std::move(why));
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
