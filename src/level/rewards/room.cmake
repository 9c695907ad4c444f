game_module(LINKS boot/configuration boot/di boot/lifecycle economy/grants engine/canvas engine/node foundation/console
                  level/context level/end level/session persistence/settings rewards/core ui/languages
                  ui/views/elements
            TESTS economy/items)
