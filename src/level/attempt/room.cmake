game_module(LINKS board/play board/view/board boot/configuration boot/di engine/panels foundation/console
                  foundation/flows level/boosters level/end level/flow level/losing level/metrics level/next
                  level/session level/start level/view level/widgets mainflow persistence/store story/tasks/view
                  story/transitions ui/languages)
