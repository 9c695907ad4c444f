game_module(LINKS analytics/events boot/constants boot/di boot/lifecycle cloud/requests foundation/fibers foundation/log
                  foundation/random liveops/outreach/notices persistence/device persistence/store
            TESTS boot/lifecycle cloud/client)
