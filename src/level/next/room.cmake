game_module(LINKS board/level board/spawning boot/di boot/lifecycle cloud/sync foundation/console foundation/types level/databases
                  level/session persistence/settings)
