// Console commands that open the shop and buy packs.
#pragma once

class Commands;
struct IFlowStack;
struct IShopViewFlowFactory;
struct IViewStack;

struct ShopCommands {
    ShopCommands(Commands& commands, IFlowStack& flowStack, IViewStack& viewStack,
                 IShopViewFlowFactory& shopViewFlowFactory);
};
