game_module(LINKS analytics/events boot/di economy/grants economy/items economy/purchases foundation/flows persistence/store
                  ui/languages)
