// The running board of a session, for those who only have its data.
#pragma once

struct IGameboardFacade;

struct GameboardGetter {
    IGameboardFacade& gameboard;
};
