game_module(LINKS analytics/events analytics/pipeline boot/di foundation/flows level/next level/session
                  persistence/settings persistence/store
            TESTS board/play board/view economy/lives level/start)
