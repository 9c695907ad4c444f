# The program that waits while the game is closed contains only this room.
game_module(PACKAGES dbus-1)
