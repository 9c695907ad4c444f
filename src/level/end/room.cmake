game_module(LINKS board/view/board boot/di economy/visuals engine/motion foundation/console level/context level/session level/start liveops/events persistence/store
                  rewards/core ui/languages ui/views/effects ui/views/elements
            TESTS economy/items level/rewards)
