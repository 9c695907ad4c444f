game_module(LINKS board/matching board/play boot/di economy/items foundation/console foundation/log level/metrics
                  level/flow level/next story/tasks/view)
