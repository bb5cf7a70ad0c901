// A Socket.IO server for one test. Writes its port; sends back what it is told. Asks ten times a second whether
// the client is there, and waits as many milliseconds for the answer as its argument says.
const server = require("http").createServer();
const io = new (require("socket.io").Server)(server, { pingInterval: 100, pingTimeout: +process.argv[2] });

for (const room of ["/", "/table"])
    io.of(room).on("connection", (socket) => {
        socket.onAny((name, value) => socket.emit("heard", room, name, value));
        socket.on("bye", () => socket.disconnect());
        socket.conn.once("heartbeat", () => socket.emit("alive"));
    });
server.listen(0, "127.0.0.1", () => console.log(server.address().port));
