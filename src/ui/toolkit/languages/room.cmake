game_module(LINKS boot/di engine/assets foundation/console foundation/files foundation/records foundation/text
                  foundation/time)
