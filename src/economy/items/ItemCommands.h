// Console commands that grant items and print what the player has.
#pragma once

class Commands;
struct IGameItemAmountGetter;
struct IGameItemInfoProviderRegistry;
struct IGameItemsDistributor;
struct IUnlimitedItems;

struct ItemCommands {
    ItemCommands(Commands& commands, IGameItemsDistributor& distributor,
                 const IGameItemInfoProviderRegistry& infos, const IGameItemAmountGetter& amounts,
                 const IUnlimitedItems& unlimitedItems);
};
