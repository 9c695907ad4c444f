# The program uses all rooms, so none has to be listed here.
set(others ${rooms})
list(REMOVE_ITEM others boot/start)
game_module(LINKS ${others} LIBRARIES service_library REGISTERS RegisterRooms)
