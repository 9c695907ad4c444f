// A tournament for what magics clear. It watches each level's board and shows what counts.
#pragma once

struct IAftermathWidgetComponent;
struct IGameboardFacade;

struct IMagicTournamentGameboardListener {
    virtual ~IMagicTournamentGameboardListener() = default;
    virtual void ListenToGameboard(IGameboardFacade& gameboard) = 0;
    virtual void Teardown() = 0;
};

struct IMagicTournamentCollectionEffects {
    virtual ~IMagicTournamentCollectionEffects() = default;
    // Without a widget there is nothing to fly to.
    virtual void Initialize(IAftermathWidgetComponent* widget, IGameboardFacade& gameboard) = 0;
    virtual void Teardown() = 0;
};

// Stands in until there is one.
struct NoMagicTournament : IMagicTournamentGameboardListener, IMagicTournamentCollectionEffects {
    void ListenToGameboard(IGameboardFacade&) override {}
    void Initialize(IAftermathWidgetComponent*, IGameboardFacade&) override {}
    void Teardown() override {}
};
