game_module(LINKS boot/configuration boot/di boot/lifecycle cloud/requests foundation/console persistence/device
                  persistence/store)
