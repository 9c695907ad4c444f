game_module(LINKS board/level board/spawning boot/configuration boot/di boot/lifecycle foundation/console
                  foundation/types level/databases level/session persistence/settings)
