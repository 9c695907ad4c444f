game_module(LINKS boot/configuration boot/lifecycle economy/items economy/times foundation/console foundation/fibers
                  level/session persistence/settings persistence/store ui/languages)
