// Opens the shop and buys there.
#pragma once

class Commands;
struct IFlowStack;
struct IShopViewFlowFactory;
struct IViewStack;

struct ShopCommands {
    ShopCommands(Commands& commands, IFlowStack& flowStack, IViewStack& viewStack,
                 IShopViewFlowFactory& shopViewFlowFactory);
};
