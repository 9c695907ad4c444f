// Items as people write them behind a command: "Inventory.Coin 100 LivesManager.UnlimitedLives 60"
#pragma once
#include "GameItemId.h"

#include <expected>

struct IGameItemsDistributor;
struct IGivableItems;

// An error is one sentence, which names what is wrong.
using WrittenItems = std::expected<std::vector<GameItemAmount>, std::string>;

WrittenItems ReadItems(std::string_view line);
// … at least one, and each can be given.
WrittenItems ReadGivableItems(std::string_view line, const IGivableItems& givable);

// Grants them as one package. Gives what wasn't taken, and why.
std::string GrantItems(IGameItemsDistributor& distributor, std::vector<GameItemAmount> items,
                       std::string descriptionOfOrigin = "Console");
