game_module(LINKS boot/di boot/lifecycle engine/node foundation/events foundation/records foundation/text
                  persistence/settings persistence/store)
