game_module(LINKS boot/configuration boot/di boot/lifecycle cloud/content economy/items engine/host foundation/console
                  foundation/flows foundation/text minigames/frame persistence/settings rewards/core story/actions
                  ui/views/stack
            TESTS analytics/events persistence/store story/cutscenes)
