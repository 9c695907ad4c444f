game_module(LINKS boot/di boot/lifecycle engine/node foundation/events level/streak persistence/settings persistence/store
                  ui/views/tutorials)
