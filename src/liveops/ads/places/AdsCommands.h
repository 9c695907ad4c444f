/*
 * Adds its console command in the constructor, so creating one object is enough.
 */
#pragma once

class Commands;
struct IAdConfigurationProvider;
struct IRewardedVideoPresenter;

struct AdsCommands {
    AdsCommands(Commands& commands, IRewardedVideoPresenter& videos,
                IAdConfigurationProvider& configuration);
};
