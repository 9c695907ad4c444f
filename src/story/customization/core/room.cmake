game_module(LINKS boot/di boot/lifecycle cloud/content engine/node foundation/events foundation/fibers
                  foundation/records foundation/text persistence/settings persistence/store story/locations)
