game_module(LINKS boot/di boot/lifecycle engine/node foundation/events persistence/settings persistence/store
                  ui/views/tutorials)
