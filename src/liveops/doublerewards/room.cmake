game_module(LINKS boot/di boot/lifecycle economy/grants economy/items engine/canvas engine/node foundation/console
                  foundation/fibers foundation/text rewards/core ui/languages
            TESTS level/rewards persistence/store)
