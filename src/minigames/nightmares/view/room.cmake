game_module(LINKS board/goals board/regions board/view/goals boot/di engine/canvas engine/files engine/motion engine/video
                  foundation/random level/end level/scenes level/session level/view minigames/nightmares story/media/video
                  story/widgets ui/views/canvas ui/views/effects ui/views/elements)
