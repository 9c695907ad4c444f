game_module(LINKS analytics/events boot/configuration boot/di economy/grants engine/host foundation/text liveops/features
                  liveops/outreach/presents liveops/placements persistence/device ui/views/stack ui/views/widgets
            TESTS cloud/client)
