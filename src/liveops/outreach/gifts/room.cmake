game_module(LINKS analytics/events boot/di boot/lifecycle cloud/requests economy/grants foundation/console foundation/fibers
                  liveops/outreach liveops/outreach/presents persistence/store ui/languages ui/views/stack
            TESTS cloud/client)
