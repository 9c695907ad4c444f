game_module(LINKS boot/di boot/lifecycle engine/node foundation/console liveops/features ui/languages
            TESTS cloud/client)
