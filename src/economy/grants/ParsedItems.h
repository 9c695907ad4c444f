// Items as people type them after a command: "Inventory.Coin 100 LivesManager.UnlimitedLives 60"
#pragma once
#include "GameItemId.h"

#include <expected>

struct IGameItemsDistributor;
struct IGivableItems;

// The error says in one sentence what is wrong.
using ParsedItems = std::expected<std::vector<GameItemAmount>, std::string>;

ParsedItems ReadItems(std::string_view line);
// Also fails if there are no items, or if one of them can't be given.
ParsedItems ReadGivableItems(std::string_view line, const IGivableItems& givable);

// Grants the items as one package. Returns a line for each one that wasn't taken, with the reason.
std::string GrantItems(IGameItemsDistributor& distributor, std::vector<GameItemAmount> items,
                       std::string descriptionOfOrigin = "Console");
