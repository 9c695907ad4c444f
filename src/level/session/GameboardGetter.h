// The running board of a session, for code that only has the session's data.
#pragma once

struct IGameboardFacade;

struct GameboardGetter {
    IGameboardFacade& gameboard;
};
