game_module(LINKS engine/assets foundation/console foundation/files foundation/records foundation/text
                  foundation/time)
