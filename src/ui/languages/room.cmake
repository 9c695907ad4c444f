game_module(LINKS boot/di engine/assets engine/host foundation/console foundation/files foundation/records
                  foundation/text foundation/time)
