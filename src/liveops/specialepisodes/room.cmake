game_module(LINKS analytics/events boot/configuration boot/di economy/visuals foundation/console foundation/fibers
                  level/session liveops/features persistence/settings story/episodes/model ui/languages ui/views/tutorials
            TESTS cloud/client story/tasks/model)
